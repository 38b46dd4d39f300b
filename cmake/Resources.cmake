# What the program loads: built from resources/ into <build>/resources.
function(add_resources)
endfunction()
